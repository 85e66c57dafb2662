/*
 * Draws a text as a QR code on a white square.
 */
import {useMemo} from 'react';
import {View} from 'react-native';
import {renderSVG} from 'uqr';
import {ZelvoImage} from '@/components/kit/images';

interface Props {
  url?: string | undefined;
  size: number;
  /** The white margin that readers need. */
  quietZone?: number | undefined;
}

export default function QRCode({url = '', size, quietZone = 0}: Props) {
  // Encoded again only when the url changes. The border is 0 because the padding makes the margin:
  // size 200 with a quiet zone of 16 takes up 232.
  const svg = useMemo(
    () => renderSVG(url, {border: 0, ecc: 'M'}).replace('<svg', '<svg shape-rendering="crispEdges"'),
    [url],
  );
  return (
    <View testID="qr_code" style={{padding: quietZone, backgroundColor: 'white'}}>
      <ZelvoImage svg={svg} style={{width: size, height: size}} />
    </View>
  );
}
