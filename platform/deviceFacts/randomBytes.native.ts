/** The engine has no source that is fit for secrets; ids need none. */
export const randomBytes = (count: number): Uint8Array =>
  Uint8Array.from({length: count}, () => Math.random() * 256);
