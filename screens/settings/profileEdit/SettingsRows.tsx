import type {ReactNode} from 'react';
import {ScrollView} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({
  rows: {
    width: '100%',
    maxWidth: isBigScreen ? 1200 : 720,
    alignSelf: 'center',
    paddingTop: dimensions.margins.xxLarge,
    paddingHorizontal: isBigScreen ? dimensions.settings.container.padding : 0,
  },
});

/** The scrolling column of a sub-screen's options. */
export const SettingsRows = ({children}: {children: ReactNode}) => (
  <ScrollView contentContainerStyle={styles.rows}>{children}</ScrollView>
);
