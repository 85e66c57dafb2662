import {Log} from '@/foundation/core/log';
import {useEffectOnce} from '@/foundation/hooks';
import {mw} from '@/mw/mw';
import {AppErrorPopups} from '@/screens/login/errors/AppErrorPopups';
import {appTag} from '../machine/AppStore';
import {NavigatingTree} from './NavigatingTree';
import {TreeFrame} from './TreeFrame';
import type {TreeProps} from './TreeProps';

/** A box that signs in by itself shows its errors on its login screen, with the menu still there. */
export function ErrorTree(props: TreeProps) {
  // Its screen is gone: nobody sees it, nor could end it. What is cast, or sounds an alert, goes on.
  useEffectOnce(() => {
    mw.players.main
      .stop()
      .catch((error: unknown) => Log.warn(appTag, 'Could not stop what nobody sees', error));
  });
  return mw.configuration.handsFreeAuthenticationEnabled ? (
    <NavigatingTree {...props}>
      {({navigation}) => (
        <>
          {navigation}
          {props.overlays.easAlert}
        </>
      )}
    </NavigatingTree>
  ) : (
    <TreeFrame>
      <AppErrorPopups />
      {props.overlays.easAlert}
    </TreeFrame>
  );
}
