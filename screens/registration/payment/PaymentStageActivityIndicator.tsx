import {createStyles} from '@/components/kit/styling';
import {Spinner} from '@/components/login/Spinner';
import {dimensions} from '@/foundation/ui/dimensions';

const styles = createStyles({box: {flexGrow: 0, height: dimensions.subscription.mainTile.height}});

export const PaymentStageActivityIndicator = () => <Spinner style={styles.box} />;
