/*
 * Loads the selection view that suits the platform and carries out the choice made in it. The
 * choice either switches the back office in place or signs out and saves the new one, as
 * logoutOnChange says.
 */
import {ZelvoSuspense} from '@/components/kit/conditional';
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {Log} from '@/foundation/core/log';
import {useDisposableCallback} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {mw} from '@/mw/mw';
import type {BackOfficeSelectProps} from './BackOfficeSelectProps';

const TAG = 'BackOfficeSelect';

/**
 * The import sits inside the loader, so only the view for the current platform is requested.
 */
const Variant = loadOnDemand(
  async () =>
    (await (isBigScreen ? import('./BackOfficeSelectGrosso') : import('./BackOfficeSelectPiccolo'))).default,
);

/** Lets the user of a demonstration build choose the back office. */
export function BackOfficeSelect({
  backOffices,
  visible,
  onClose,
  logoutOnChange,
  onBoChange,
}: BackOfficeSelectProps) {
  const close = useDisposableCallback(onClose);
  const currentCode = mw.bo.getBackOfficeCode();

  // Choosing the current code just closes. Another code closes first and then switches in place;
  // with logoutOnChange this function doesn't close the view itself.
  const choose = async (code: string) => {
    if (code === currentCode || !logoutOnChange) close();
    if (code === currentCode) return;
    try {
      await (logoutOnChange ? mw.bo.logoutAndSaveBackOffice(code) : mw.bo.setBackOffice(code));
    } catch (error) {
      Log.error(TAG, 'onBackOfficeChange', error);
      // A failed sign-out ends here without onBoChange, whereas a failed switch in place still
      // goes on to it.
      if (logoutOnChange) return;
    }
    onBoChange?.();
  };

  return (
    <ZelvoSuspense silent={!visible}>
      <Variant
        {...{backOffices, visible, currentCode}}
        onClose={close}
        onChoose={code => void choose(code)}
      />
    </ZelvoSuspense>
  );
}
