/*
 * Lists the mandatory consents and disclaimers as buttons and opens the text of the pressed one in
 * a popup. The consents are loaded through mw.customer and filtered here. With a column count the
 * buttons wrap into a grid whose cell width comes from the measured container, so they wait for
 * the first layout pass. Without one they are spread along the container at their own size.
 */
import {useState} from 'react';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {ConsentTextPopup} from '@/components/form/consents/ConsentTextPopup';
import {ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {createStyles} from '@/components/kit/styling';
import {Spinner} from '@/components/login/Spinner';
import {Log} from '@/foundation/core/log';
import {ConsentType} from '@/foundation/domain';
import {useAsyncUpdater} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import type {Consent} from '@/mw/bo-proxy/bo/BOAdapter/CustomerOperations';
import {ConsentsSortPredicates} from '@/mw/customer/consents';
import {mw} from '@/mw/mw';

const styles = createStyles({
  spread: {flexGrow: 1, justifyContent: 'space-between'},
  rows: {flexDirection: 'row', flexWrap: 'wrap'},
});

async function loadLegalTexts(): Promise<Consent[]> {
  const consents = await mw.customer.getConsents(
    ConsentsSortPredicates.byTypeAndTitle(ConsentType.Mandatory),
    false,
  );
  // The sort predicate only orders the result, so the other consent types have to be dropped here.
  return consents.filter(({type}) => type === ConsentType.Mandatory || type === ConsentType.Disclaimer);
}

interface Props {
  columns?: number | undefined;
  horizontalSpacing?: number | undefined;
  verticalSpacing?: number | undefined;
  style?: StyleProp<ViewStyle>;
}

/** The texts that the operator must offer to everybody. */
export function LegalFooter(props: Props) {
  const {
    columns,
    horizontalSpacing = dimensions.margins.large,
    verticalSpacing = dimensions.margins.xxLarge,
  } = props;
  const {state: consents = [], loading} = useAsyncUpdater(loadLegalTexts, error =>
    Log.error('LegalFooter', 'Failed to load consents - got error', error),
  );
  // Stays undefined until onLayout reports, which holds a grid back so that its buttons don't
  // first appear at their natural size.
  const [width, setWidth] = useState<number | undefined>(undefined);
  const [opened, setOpened] = useState<Consent | undefined>(undefined);

  // For example, a width of 1001 with 3 columns and a spacing of 20 gives (1001 - 40) / 3, floored
  // to 320; three buttons and two gaps take 1000, so rounding can't push the third onto the next
  // row. Index 3 then starts a row, with no start margin but a top one. A container narrower than
  // its gaps gives 0, not a negative width.
  const getPlace = (index: number): ViewStyle | undefined =>
    columns && width
      ? {
          width: Math.max(0, Math.floor((width - horizontalSpacing * (columns - 1)) / columns)),
          marginStart: index % columns === 0 ? 0 : horizontalSpacing,
          marginTop: index < columns ? 0 : verticalSpacing,
        }
      : undefined;

  return (
    <View
      style={[columns ? styles.rows : styles.spread, props.style]}
      onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}
    >
      {loading && <Spinner />}
      {(!columns || width !== undefined) &&
        consents.map((consent, index) => (
          <ZelvoButton
            key={consent.name}
            theme={ZelvoButtonTheme.Secondary}
            text={consent.title}
            onPress={() => setOpened(consent)}
            style={getPlace(index)}
          />
        ))}
      {opened && <ConsentTextPopup consent={opened} onClose={() => setOpened(undefined)} />}
    </View>
  );
}
