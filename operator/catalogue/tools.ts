export const memoised = <T>(create: (index: number) => T) => {
  const created: T[] = [];
  return (index: number): T => (created[index] ??= create(index));
};

export const without = <T extends object, K extends keyof T>(source: T, ...names: K[]): Omit<T, K> => {
  const rest = {...source};
  for (const name of names) {
    delete rest[name];
  }
  return rest;
};

export const firstSentence = (text: string) => text.split(/(?<=[.?!]) /, 1).join('');

export const isoTime = (time: number) => new Date(time).toISOString().replace(/\.\d+Z$/, 'Z');
