import { solveText } from './Solver';

/** A worker's answer to a position: the result (see `solveText`) or the message of an error. */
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
