/** The build's variables; nothing when the build has no such file. */
export const readEnvironmentFile = (): unknown => {
  // Within `try` the bundler takes a missing file for an optional one.
  try {
    return require('../env.json');
  } catch {
    return undefined;
  }
};
