export {useDateFormat, useTimeFormat} from '@/foundation/hooks/configuredFormats';
export {
  useContinueWatchingList,
  useCurrentAvatar,
  useCurrentProfile,
  useProfileProperties,
  useWatchList,
} from './currentProfile';
export {useCurrentBackOffice, useLoggedIn, useNetworkConnected} from './session';
export {useChannelAvailability} from './useChannelAvailability';
export {useChannelList} from './useChannelList';
export {useFirstBoot} from './useFirstBoot';
export {useNearestLiveEvent} from './useNearestLiveEvent';
export {usePaymentMethodsKnown} from './usePaymentMethodsKnown';
export {useProfilesList} from './useProfilesList';
export {useStripePublicKey} from './useStripePublicKey';
export {shouldForceAudioMuted, useToggleAudioMute} from './useToggleAudioMute';
