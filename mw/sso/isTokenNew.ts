/** Milliseconds after which a back office knows a new token. */
const settlingTime = 5000;

/** Refused so soon, a token is worth another try: a newer one would be refused as well. */
export const isTokenNew = (since: number): boolean => Date.now() - since < settlingTime;
