import { solveText } from './Solver';

/** What a worker answers: the reply to the position that it was sent, or why there is none. */
export type WorkerAnswer = { readonly reply: string } | { readonly error: string };

self.onmessage = ({ data }: MessageEvent<string>) => {
  self.postMessage(answer(data));
};

function answer(text: string): WorkerAnswer {
  try {
    return { reply: solveText(text) };
  } catch (error) {
    return { error: (error as Error).message };
  }
}
