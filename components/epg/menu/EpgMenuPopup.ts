import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isPhone} from '@/foundation/platform';
import type {EpgMenuPopupProps} from './EpgMenuAction';

/** Names the pressed event, and offers what can be done with it. */
export const EpgMenuPopup = loadOnDemand<EpgMenuPopupProps>(async () =>
  isPhone
    ? (await import('./EpgMenuPopupPiccolo')).EpgMenuPopupPiccolo
    : (await import('./EpgDetailsPopup')).EpgDetailsPopup,
);
