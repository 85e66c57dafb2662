/*
 * Opens the start-up's profiler tag and hands the profiler a callback that ties timing marks to
 * events of the back office, CMS, customer, agreement and middleware. `initialize` calls it before
 * `followLogin` registers its handlers.
 */
import {UserAgreementEvent} from '@/mw/agreement/UserAgreement';
import {BackOfficeEvent} from '@/mw/backOffice/BackOfficeEvent';
import {CMSEvent} from '@/mw/cms/CMSEvent';
import {CustomerEvent} from '@/mw/customer/CustomerEvent';
import {Profiler} from '@/mw/developer/Profiler';
import type {MW} from '@/mw/mw';
import {MWEvent} from '@/mw/MWEvent';
import {initializeProfilerTag, mark} from './marks';

/**
 * These events serve as the names of their own marks, so adding one here is enough to have it
 * timed.
 */
const customerMarks = [
  CustomerEvent.CustomerAndAvatarsInitialized,
  CustomerEvent.CustomerDataLoaded,
  CustomerEvent.ProfileChangeStarted,
  CustomerEvent.ProfileChangeFinished,
  CustomerEvent.DeviceRegistered,
  CustomerEvent.UILanguageChanged,
] as const;

/** Registered before the start-up's own handlers, so that a mark is written before they react. */
export const markStartUp = (mw: MW): void => {
  Profiler.start(initializeProfilerTag);
  Profiler.add(() => {
    mw.bo.once(BackOfficeEvent.zvffProfileSet, () => mark('zvffProfileSet'));
    mw.bo.once(BackOfficeEvent.backOfficeConfigInitialized, () => mark('backOfficeConfigInitialized'));
    mw.cms.once(CMSEvent.cmsInitialized, () => mark('cmsInitialized'));
    // With `once` the first occurrence is marked; a later profile or language change adds nothing
    // to the start-up's times.
    for (const event of customerMarks) mw.customer.once(event, () => mark(event));
    mw.userAgreement.once(UserAgreementEvent.uidUsageAgreementConfirmed, () =>
      mark('uidUsageAgreementConfirmed'),
    );
    mw.once(MWEvent.initialized, () => mark('initialized'));
  });
};
