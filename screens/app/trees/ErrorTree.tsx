import {mw} from '@/mw/mw';
import {AppErrorPopups} from '@/screens/login/errors/AppErrorPopups';
import {NavigatingTree} from './NavigatingTree';
import {TreeFrame} from './TreeFrame';
import type {TreeProps} from './TreeProps';

/** A box that signs in by itself shows its errors on its login screen, with the menu still there. */
export const ErrorTree = (props: TreeProps) =>
  mw.configuration.handsFreeAuthenticationEnabled ? (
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
