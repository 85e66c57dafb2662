import {StyleSheet, View} from 'react-native';
import {FocusLayer, FocusLayerManager, ZelvoInteractiveController} from '@/components/focus';
import {useDirection} from '@/foundation/hooks';
import {Library} from './firstPage/Library';
import {Profiles} from './firstPage/Profiles';
import {SignIn} from './firstPage/SignIn';
import {Line} from './firstPage/Line';
import {Step, useSession} from './firstPage/useSession';

const styles = StyleSheet.create({page: {flex: 1, padding: 48}});

/** Signs a viewer in and plays: the middleware at work, one plain page for each step. */
export function App() {
  const {step, error} = useSession();
  const direction = useDirection();
  return (
    <FocusLayerManager>
      <ZelvoInteractiveController>
        <View style={StyleSheet.absoluteFill} testID={step} {...{dir: direction}}>
          <FocusLayer key={step} style={styles.page} debugName={step}>
            {error && <Line testID="error">{`${error.type} ${error.message}`}</Line>}
            {step === Step.SignIn && <SignIn />}
            {step === Step.Profiles && <Profiles />}
            {step === Step.Ready && <Library />}
          </FocusLayer>
        </View>
      </ZelvoInteractiveController>
    </FocusLayerManager>
  );
}
