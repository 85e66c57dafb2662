/*
 * Gives voucher inputs the height of a medium button.
 */
import {ButtonSize, getButtonSizeStyle} from '@/components/kit/buttons';

export const voucherInputDimensions = {inputHeight: getButtonSizeStyle(ButtonSize.M).height, statusBorder: 3};
