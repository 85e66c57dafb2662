/*
 * Pairs the drawn barcode with a function that saves the receipt as a PDF. useBarcode deals with
 * the bars and the platform, and useOxxoBarcode adds the translated lines of text. The download
 * function is undefined outside browsers, and callers use that to hide the save button.
 */
import {useTranslation} from 'react-i18next';
import {useDateTimeFormatter, useRtl} from '@/foundation/hooks';
import {isAnyBrowser} from '@/foundation/platform';
import {saveReceipt} from '@/platform/payments/saveReceipt';
import {formatCurrency} from '../texts/formatCurrency';
import {Barcode, encodeBars, type BarcodeProps} from './Barcode';

interface ReceiptData {
  email: string;
  expirationDate: Date;
  price: number;
  currency: string;
}

/** The barcode and, where documents can be saved, the saving of lines above it. */
export function useBarcode(props: BarcodeProps) {
  const {code} = props;
  // Read here because hooks cannot be called later, inside the download function.
  const isRtl = useRtl();
  const save = isAnyBrowser ? saveReceipt : undefined;
  return {
    barcode: <Barcode {...props} />,
    downloadPdf:
      save &&
      ((lines: readonly string[]) =>
        save({fileName: 'oxxo-receipt.pdf', lines, bars: encodeBars(code), code, isRtl})),
  };
}

export function useOxxoBarcode(props: BarcodeProps) {
  const {t} = useTranslation();
  const {formatDateTime} = useDateTimeFormatter();
  const {barcode, downloadPdf} = useBarcode(props);
  // The empty string between the two texts is a line of its own in the list.
  const getLines = ({email, expirationDate, price, currency}: ReceiptData) => [
    t('subscription.oxxoReceipt.instructions', {
      userEmail: email,
      expirationDate: formatDateTime(expirationDate),
    }),
    '',
    `${t('subscription.oxxoReceipt.price')} ${formatCurrency(price, currency)}`,
  ];
  // The check keeps an absent function absent; wrapping it unconditionally would make saving look
  // available everywhere.
  return {barcode, downloadPdf: downloadPdf && ((receipt: ReceiptData) => downloadPdf(getLines(receipt)))};
}
