/** Translations insert their values as they are. */
export const escapeHtml = (text: string): string =>
  text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);

export const centerHtml = (html: string): string => `<div style="text-align: center">${html}</div>`;
