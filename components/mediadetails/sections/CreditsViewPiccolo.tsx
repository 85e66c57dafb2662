import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import type {Credits} from '@/foundation/domain';
import {getCreditsFullName} from '@/foundation/media';
import {dimensions} from '@/foundation/ui/dimensions';
import {mediaDetailHorizontalMargin} from '../mediaDetailMargins';

const {xsmall} = dimensions.margins;

const styles = createStyles({
  names: {flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: mediaDetailHorizontalMargin - xsmall},
  name: {flexGrow: 1, margin: xsmall, opacity: 1},
  // Takes what is left of the last line, so that its names keep their own width.
  filler: {flexGrow: 100, height: 35},
});

export const CreditsViewPiccolo = ({credits}: {credits: readonly Credits[]}) => (
  <View style={styles.names} testID="credits">
    {credits.map(getCreditsFullName).map((name, index) => (
      <ZelvoButton
        key={`${index} ${name}`}
        disabled
        text={name}
        theme={ZelvoButtonTheme.Secondary}
        style={styles.name}
      />
    ))}
    <View style={styles.filler} />
  </View>
);
