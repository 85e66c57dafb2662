import type {AccountOperations, DownloadOperations} from './BOAdapter';

// For back offices that treat a whole group alike: offer it later, or not at all.

export const accountOperationNames = [
  'getRegistrationConfiguration',
  'registerAccount',
  'finishAccountRegistration',
  'activateAccount',
  'sendAccountActivationNotification',
  'getAccount',
  'validateAccount',
  'updateAccount',
  'resetPassword',
  'setPassword',
  'requestEmailChange',
  'verifyChangeEmailCode',
  'verifyNewEmail',
  'confirmChangeEmail',
  'requestAccountDelete',
  'deleteAccount',
] as const satisfies (keyof AccountOperations)[];

export const downloadOperationNames = [
  'getDownloadsList',
  'deleteDownloads',
  'deleteAllDownloads',
  'startDownload',
  'approveDownload',
] as const satisfies (keyof DownloadOperations)[];
