import { wallNow } from '../../src/platform/clock';

/** For what many ask and takes long, since it looks at a year of games: each answer serves all for a minute, or so many ms. */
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
