/*
 * Sends the start, the end and the failure of a purchase to the reporting managers, and does
 * nothing where there are none.
 */
import {Error, ErrorType} from '@/foundation/core/errors';
import {UIEvent} from '@/foundation/domain';
import type {Product} from '@/mw/model/media/Product';
import type {PurchasableMedia} from '@/mw/payment/title/PurchasableMedia';
import {reportingManagers} from '@/mw/reporting/reportingManagers';

export interface PurchaseReport {
  media: PurchasableMedia;
  product: Product | undefined;
  price: number | undefined;
}

export const reportPurchaseStarted = (report: PurchaseReport): void =>
  reportingManagers()?.handleUIEvent(UIEvent.PurchaseStarted, report);

export const reportPurchaseFinished = (report: PurchaseReport): void =>
  reportingManagers()?.handleUIEvent(UIEvent.PurchaseFinished, report);

/**
 * Sends two events in this order, finished and then failed, both with the error, so a finished
 * event without an error stands for success. A TypeError becomes UnknownError with its message
 * kept; a thrown string becomes UnknownError without a message.
 */
export function reportPurchaseFailed(report: PurchaseReport, failure: unknown): void {
  // Type and message only: the payment that an error carries holds the bank's secret.
  const error = new Error(
    failure instanceof Error ? failure.type : ErrorType.UnknownError,
    failure instanceof globalThis.Error ? failure.message : undefined,
  );
  for (const event of [UIEvent.PurchaseFinished, UIEvent.PurchaseFailed])
    reportingManagers()?.handleUIEvent(event, {...report, error});
}
