let secrets = 0;

/** For who asks for a PIN: its digits are keys like others, and none is reported until the answer is called. */
export const keepKeysSecret = (): (() => void) => {
  secrets++;
  return () => {
    secrets--;
  };
};

export const areKeysSecret = (): boolean => secrets > 0;
