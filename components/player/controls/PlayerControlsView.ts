/*
 * Chooses the controls for mobile or for all other platforms, and imports only the module of the
 * chosen one.
 */
import {loadOnDemand} from '@/components/kit/conditional/loadOnDemand';
import {isMobile} from '@/foundation/platform';
import type {PlayerControlsViewProps} from './PlayerControlsViewProps';

export const PlayerControlsView = loadOnDemand<PlayerControlsViewProps>(async () =>
  isMobile
    ? (await import('./PlayerControlsView.piccolo')).PlayerControlsViewPiccolo
    : (await import('./PlayerControlsView.grosso')).PlayerControlsViewGrosso,
);
