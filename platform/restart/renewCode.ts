/**
 * Has these files ready for a page that is loaded anew, and answers with their statuses. Some servers say of a missing
 * file, too, that it holds for ever: the browser would not ask for it again. Runs in the page by itself: it needs nothing
 * from outside.
 */
export const renewCode = (addresses: string[]): Promise<number[]> =>
  Promise.all(
    addresses.map(async address => {
      const read = async (cache: 'force-cache' | 'reload') => {
        const answer = await fetch(address, {cache});
        await answer.text();
        return answer;
      };
      const kept = await read('force-cache');
      return kept.ok ? kept.status : (await read('reload')).status;
    }),
  );
