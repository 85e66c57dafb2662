/*
 * Puts the page and the portal host under the same two managers, so dialogs in the children can
 * reach both. The host follows the page and lies outside its focus layer.
 */
import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {PortalHost, PortalManager} from '@/components/kit/portals';

const styles = StyleSheet.create({
  page: {position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', alignItems: 'flex-start'},
});

/** A screen that dialogs open over, as the application has it. */
export const DialogPage = ({children}: {children?: ReactNode}) => (
  <PortalManager>
    <FocusLayerManager>
      <View style={styles.page}>
        <FocusLayer>{children}</FocusLayer>
      </View>
      <PortalHost />
    </FocusLayerManager>
  </PortalManager>
);
