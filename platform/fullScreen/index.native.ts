/** An application has no browser around it. */
export const fullScreen = {
  isActive: (): boolean => false,
  enter: async (): Promise<unknown> => undefined,
  exit: async (): Promise<unknown> => undefined,
  onChange: (_listener: () => void) => (): void => {},
};
