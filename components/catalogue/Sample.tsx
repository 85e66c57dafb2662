/*
 * Frames one catalogue entry: a one-line name followed by whatever children it is given.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {Separator} from '@/components/kit/images';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {lookStyles} from './lookStyles';

/** A name and what it stands for. */
export function Sample({name, children}: {name: string; children: ReactNode}) {
  const styles = useStyles(lookStyles);
  // The separator comes first and outside the sample's own box, so stacked samples are divided
  // without their callers adding lines.
  return (
    <View>
      <Separator horizontal style={styles.separator} />
      <View style={styles.sample}>
        <ZelvoText numberOfLines={1} textType={TextType.CalloutSmall} style={styles.sampleName}>
          {name}
        </ZelvoText>
        {children}
      </View>
    </View>
  );
}
