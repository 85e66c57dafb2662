/**
 * The oldest Chromium that each build runs in. What was made later is refused by lint
 * (`lint/old-televisions-have-it.js`), unless `web/oldBrowser.ts` brings it to the build for old televisions.
 */
export const oldest = {oldTelevision: 68, others: 97};
