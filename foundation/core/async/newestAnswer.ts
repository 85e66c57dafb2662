/**
 * For answers that may overtake each other. Call it before each request: what it returns tells, when the answer is
 * there, whether none to a later request has been taken yet.
 */
export const newestAnswer = (): (() => () => boolean) => {
  let asked = 0;
  let taken = 0;
  return () => {
    const request = ++asked;
    return () => {
      if (request <= taken) return false;
      taken = request;
      return true;
    };
  };
};
