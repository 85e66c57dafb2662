import {ActivityIndicator} from 'react-native';
import {Modal} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';

const styles = createStyles({centred: {alignItems: 'center', justifyContent: 'center'}});

/** Covers the application while it waits; nobody but its owner closes it. */
export const FullscreenActivityIndicator = ({visible}: {visible: boolean}) => (
  <Modal visible={visible} style={styles.centred}>
    <ActivityIndicator animating={visible} size="large" />
  </Modal>
);
FullscreenActivityIndicator.displayName = 'FullscreenActivityIndicator';
