const REMEMBERED = 20;

/**
 * When a kept-alive connection drops before the answer, a browser sends the post again by itself, and the page never
 * hears of it. The repeat has the first one's request key, and gets the first one's answer.
 */
export function oncePerKey(): (key: string | undefined, write: () => unknown) => unknown {
  const answers = new Map<string, unknown>();
  return (key, write) => {
    if (!key) return write();
    if (!answers.has(key)) answers.set(key, write());
    for (const old of [...answers.keys()].slice(0, -REMEMBERED)) answers.delete(old);
    return answers.get(key);
  };
}
