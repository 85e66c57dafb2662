/*
 * Sets a heading above a block of content, as the page's larger unit around samples.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {lookStyles} from './lookStyles';

interface Props {
  title: string;
  children: ReactNode;
}

export function Section({title, children}: Props) {
  const styles = useStyles(lookStyles);
  // The inner view makes the children one item of the section's layout, however many there are.
  return (
    <View style={styles.section}>
      <ZelvoText textType={TextType.Headline} style={styles.heading}>
        {title}
      </ZelvoText>
      <View>{children}</View>
    </View>
  );
}
