const searchPhrasesLimit = 5;

/** The phrase comes first, in place of the newest one that it extends. */
export function addToHistory(history: readonly string[], phrase: string): readonly string[] {
  if (!phrase || history[0] === phrase) return history;
  const replaced = history.findIndex(older => phrase.includes(older));
  const others = history.filter((older, index) => index !== replaced && older !== phrase);
  return [phrase, ...others].slice(0, searchPhrasesLimit);
}
