/*
 * Holds the state of two popups in turn: first that a partner link failed, then, if the store
 * cannot be opened either, the reason for that. The caller must draw what
 * renderDeeplinkingErrorPopup returns, or neither appears.
 */
import {useState} from 'react';
import {ErrorPopup, useErrorPopup} from '@/components/kit/popups';
import {Log} from '@/foundation/core/log';
import {useFunction} from '@/foundation/hooks';
import type {ExternalLink} from '@/mw/model/media/ExternalContentObject';
import {mw} from '@/mw/mw';
import {DeeplinkErrorPopup} from './DeeplinkErrorPopup';

/** Without a link the popup names no application. */
export function useDeeplinkingErrorPopup(externalLink?: ExternalLink) {
  const [visible, setVisible] = useState(false);
  const {error, showError, onCloseErrorPopup} = useErrorPopup();

  const openStore = () => {
    // Hidden before the store is tried, so a failure shows its error popup alone.
    setVisible(false);
    mw.system.openAppStore().catch((failure: unknown) => {
      Log.error('DeepLinking', 'Failed to open the store', failure);
      // A rejection may carry any value; what is not an Error is shown as its string form.
      showError(failure instanceof Error ? failure.message : String(failure));
    });
  };

  return {
    showDeeplinkingErrorPopup: useFunction(() => setVisible(true)),
    renderDeeplinkingErrorPopup: () => (
      <>
        {visible && (
          <DeeplinkErrorPopup
            visible
            externalLink={externalLink}
            onClose={() => setVisible(false)}
            onOpenStore={openStore}
          />
        )}
        {error && <ErrorPopup error={error} onClose={onCloseErrorPopup} />}
      </>
    ),
  };
}
