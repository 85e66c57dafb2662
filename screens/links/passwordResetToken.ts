let token: string | undefined;

/** Of the latest link to the password reset; in memory only, and never a parameter of a route. */
export const passwordResetToken = {
  get: (): string | undefined => token,
  set: (value: string | undefined): void => void (token = value),
};
