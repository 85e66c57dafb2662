/*
 * Stacks the code entry above the description of its voucher. Either part may be missing: without
 * children only the description is drawn, and without a voucher only the entry.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {isBigScreen, isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {ProductVoucherInfo} from '@/mw/commerce/VoucherReference';
import {VoucherDescription} from '../VoucherDescription';

const {inputs, margins, subscription} = dimensions;

/**
 * Away from phones a minimum height is held. The control fills a phone's width; elsewhere it takes
 * the login input's width, plus 140 on big screens.
 */
const styles = createStyles({
  wrapper: {
    gap: margins.small,
    marginVertical: margins.small,
    ...(!isPhone && {minHeight: subscription.voucherContainerHeight}),
  },
  control: {alignSelf: 'center', width: isPhone ? '100%' : inputs.width.login + (isBigScreen ? 140 : 0)},
});

/** The entry of a code, and what its voucher does for the chosen plan. */
export const VoucherInputWrapper = ({
  voucher,
  children,
}: {
  voucher?: ProductVoucherInfo | undefined;
  children?: ReactNode;
}) => (
  <View style={styles.wrapper}>
    {children ? <View style={styles.control}>{children}</View> : null}
    {voucher && <VoucherDescription voucher={voucher.details} voucherReference={voucher.reference} />}
  </View>
);
