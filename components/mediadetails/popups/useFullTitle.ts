/*
 * Reads the full version of a listed title and ties the answer to that very object, so another
 * object with the same id is read again.
 */
import {useEffect, useState} from 'react';
import {useFunction} from '@/foundation/hooks';
import type {TitleObject} from '@/mw/model/media/TitleObject';
import {mw} from '@/mw/mw';

/** A title from a list knows neither its products nor whether it can be downloaded. */
export function useFullTitle(listed: TitleObject | undefined, onFailure: (error: unknown) => void) {
  const [answer, setAnswer] = useState<{listed: TitleObject; title?: TitleObject} | undefined>(undefined);
  const report = useFunction(onFailure);

  useEffect(() => {
    if (!listed) return undefined;
    let isWanted = true;
    mw.catalog.getTitleById(listed.id).then(
      title => isWanted && setAnswer({listed, title}),
      (error: unknown) => {
        // Reported even when the title is no longer wanted; only the state is guarded.
        report(error);
        if (isWanted) setAnswer({listed});
      },
    );
    return () => {
      isWanted = false;
      setAnswer(undefined);
    };
  }, [listed, report]);

  // On the first draw with a new title the old answer is still in state; comparing them reports
  // loading at once.
  const current = answer?.listed === listed ? answer : undefined;
  return {title: current?.title, isLoading: !!listed && !current};
}
