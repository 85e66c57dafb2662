/*
 * Writes the device's orientation through the deviceOrientation portal. One request asks for the
 * present value and a listener follows later ones; until a value arrives, the line says unknown.
 */
import {useEffect, useState} from 'react';
import {Text} from 'react-native';
import {BlackPortal} from '@/components/kit/portals';
import {createStyles} from '@/components/kit/styling';
import {Orientation, type DeviceOrientation} from '@/platform/orientation';
import {debugPortalNames} from './DebugPortals';

const styles = createStyles({line: {position: 'absolute', top: 50, right: 0, color: 'white'}});

export function OrientationDebugger() {
  const [orientation, setOrientation] = useState<DeviceOrientation>();
  useEffect(() => {
    Orientation.getDeviceOrientation(setOrientation);
    Orientation.addDeviceOrientationListener(setOrientation);
    // React keeps the setter's identity between renders, so this removes the same function that
    // was added.
    return () => Orientation.removeDeviceOrientationListener(setOrientation);
  }, []);
  return (
    <BlackPortal name={debugPortalNames.deviceOrientation}>
      <Text style={styles.line}>{`orientation: ${orientation ?? 'unknown'}`}</Text>
    </BlackPortal>
  );
}
