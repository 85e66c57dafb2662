type Unset = null | undefined;

const isSet = <T>(value: T | Unset): value is T => value !== null && value !== undefined;

/** Parses a list and leaves out what gave nothing. */
export const many =
  <Input, Output>(parser: (input: Input) => Output | Unset) =>
  (list: readonly Input[]): Output[] =>
    list.map(input => parser(input)).filter(isSet);

/** Tries the parsers in order: the first that makes something of the input counts. */
export const oneOf =
  <Input, Output>(...parsers: readonly ((input: Input) => Output | Unset)[]) =>
  (input: Input): Output | null => {
    for (const parser of parsers) {
      const output = parser(input);
      if (isSet(output)) return output;
    }
    return null;
  };
