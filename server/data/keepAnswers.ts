import { wallNow } from '../../src/platform/clock';

/**
 * Caches the answers of a slow function that many users call. Each answer is reused for `life` ms; failures
 * aren't.
 */
export function keepAnswers<Answer>(
  find: (question: string) => Promise<Answer>,
  life = 60_000,
): (question?: string) => Promise<Answer> {
  const kept = new Map<string, { readonly answer: Promise<Answer>; readonly time: number }>();
  return (question = '') => {
    const now = wallNow();
    const last = kept.get(question);
    if (last && Math.abs(now - last.time) < life) return last.answer;
    const answer = find(question);
    kept.set(question, { answer, time: now });
    answer.catch(() => kept.delete(question));
    return answer;
  };
}
