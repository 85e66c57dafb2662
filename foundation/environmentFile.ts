const files = import.meta.glob('../env.json', {eager: true, import: 'default'});

/** The build's variables; nothing when the build has no such file. */
export const readEnvironmentFile = (): unknown => Object.values(files)[0];
