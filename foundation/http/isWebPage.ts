/** A server under repair, or a hotspot, may answer everything with its page and "200". */
export const isWebPage = (text: string): boolean =>
  /^\s*(<\?xml[^>]*>\s*)?(<!doctype html|<html)/i.test(text);
