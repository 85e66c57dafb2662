type Listed = {readonly id: string};

/** For a list that was read again: whoever shows the old one need not start anew. */
export const haveSameIds = (shown: readonly Listed[], read: readonly Listed[]): boolean =>
  shown.length === read.length && shown.every(({id}, index) => id === read[index]?.id);
