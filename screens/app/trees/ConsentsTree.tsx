import {AppState} from '@/components/app/AppState';
import {ConsentsScreen} from '@/components/login/ConsentsScreen';
import {TreeFrame} from './TreeFrame';
import type {TreeProps} from './TreeProps';

export const ConsentsTree = ({app, values, overlays}: TreeProps) => (
  <TreeFrame>
    <ConsentsScreen consents={values.newConsents} onHandled={() => app.store.enter(AppState.Ready)} />
    {overlays.easAlert}
  </TreeFrame>
);
