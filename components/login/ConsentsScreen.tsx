import {useState} from 'react';
import {FocusLayer, FocusLayerPriority} from '@/components/kit/focus';
import {defaultStyles} from '@/components/kit/styling';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import {ConsentPopup} from './ConsentPopup';

const TAG = 'ConsentsScreen';

interface Props {
  consents: readonly Consent[];
  onHandled: () => void;
}

/** Asks for the consents that are still open, one after the other. */
export function ConsentsScreen({consents, onHandled}: Props) {
  const [progress, setProgress] = useState({consents, index: 0});
  const index = progress.consents === consents ? progress.index : 0;
  const consent = consents[index];

  const moveOn = () => {
    const next = index + 1;
    if (next >= consents.length) {
      Log.info(TAG, 'There are no more consents to be processed - finishing');
      onHandled();
      return;
    }
    Log.info(TAG, `There are ${consents.length - next} pending consents - moving to ${next}. one`);
    setProgress({consents, index: next});
  };
  const onRejected = ({type}: Consent) => {
    if (type === ConsentType.Mandatory)
      Log.info(TAG, 'Rejected consent was mandatory - keeping current state');
    else moveOn();
  };

  return (
    <FocusLayer
      testID="screen_consents"
      debugName="screen_consents"
      priority={FocusLayerPriority.Screen}
      style={defaultStyles.flex1}
    >
      {consent && (
        <ConsentPopup
          key={consent.name}
          visible
          consent={consent}
          onAccepted={moveOn}
          onRejected={onRejected}
        />
      )}
    </FocusLayer>
  );
}

export default ConsentsScreen;
