import {StyleSheet, View} from 'react-native';
import {FocusLayer, FocusLayerManager, ZelvoInteractiveController} from '@/components/kit/focus';
import {useStyles} from '@/components/kit/styling';
import {useDirection} from '@/foundation/hooks';
import {Profiles} from './firstPage/Profiles';
import {SignIn} from './firstPage/SignIn';
import {Library} from './firstPage/Library';
import {Line} from './firstPage/Line';
import {firstPageStyles} from './firstPage/styles';
import {Step, useSession} from './firstPage/useSession';

/** Signs a viewer in and plays: the middleware at work, one plain page for each step. */
export function App() {
  const {step, error} = useSession();
  const styles = useStyles(firstPageStyles);
  const direction = useDirection();
  return (
    <FocusLayerManager>
      <ZelvoInteractiveController>
        <View style={StyleSheet.absoluteFill} testID={step} {...{dir: direction}}>
          <FocusLayer key={step} style={styles.page} debugName={step}>
            {error && <Line testID="error">{`${error.name} ${error.message}`}</Line>}
            {step === Step.SignIn && <SignIn />}
            {step === Step.Profiles && <Profiles />}
            {step === Step.Ready && <Library />}
          </FocusLayer>
        </View>
      </ZelvoInteractiveController>
    </FocusLayerManager>
  );
}
