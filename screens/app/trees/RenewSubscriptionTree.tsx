/*
 * Draws the navigation for a customer whose subscription must be renewed. The subscription context
 * is held visible throughout, where ReadyTree lets a value of the store decide, and no extra
 * providers or screens are asked for.
 */
import {DeveloperModePopup} from '@/components/debug/DeveloperModePopup';
import {CheckSubscriptionContextProvider} from '@/components/kit/contexts';
import {TopLevelPortal} from '@/components/portals/TopLevelPortal';
import {NavigatingTree} from './NavigatingTree';
import type {TreeProps} from './TreeProps';

export const RenewSubscriptionTree = (props: TreeProps) => (
  <CheckSubscriptionContextProvider visible mainSubscription={props.values.mainSubscription}>
    <NavigatingTree {...props}>
      {({navigation}) => (
        <>
          <DeveloperModePopup />
          {navigation}
          {props.overlays.easAlert}
          <TopLevelPortal />
        </>
      )}
    </NavigatingTree>
  </CheckSubscriptionContextProvider>
);
