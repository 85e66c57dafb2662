/*
 * Draws the given actions as a row of buttons, centred when the folder is empty. Loading disables
 * them all together, so no second action can be started meanwhile.
 */
import {View} from 'react-native';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles, defaultStyles} from '@/components/kit/styling';
import {isMobile, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({
  row: {flexDirection: 'row', gap: dimensions.margins.medium},
  centered: {justifyContent: 'center'},
});

interface Props {
  actions: readonly {key: string; text: string; onPress: () => void}[];
  loading: boolean;
  isFolderEmpty: boolean;
}

/**
 * On a phone two or more buttons share the width equally, such as cancel and update; a single one,
 * such as resume, keeps its own width.
 */
export const RecordingsManagementButtons = ({actions, loading, isFolderEmpty}: Props) => (
  <View style={[styles.row, isFolderEmpty && styles.centered]}>
    {actions.map(({key, ...action}) => (
      <ZelvoButton
        key={key}
        {...action}
        theme={isMobile ? ZelvoButtonTheme.Secondary : ZelvoButtonTheme.Primary}
        disabled={loading}
        loading={loading}
        style={isPhone && actions.length > 1 && defaultStyles.flex1}
      />
    ))}
  </View>
);
