/*
 * Holds the values for screens, languages, profile settings and parental control that apply until
 * a higher layer sets the same key. The picture lists are built first and then placed in the UI
 * section. The whole object is spread into the common defaults, and ConfigurationTree takes its
 * type from them, so adding, removing or retyping a key here changes the type of the merged
 * configuration. Keys that start out unset, such as MainMenuSlug and SupportedPCRatings, are
 * declared in WithoutDefaults instead.
 */
import type {PCType} from '@/mw/parentalControl/PCType';
import type {DateTimeFormatOption, StylingUseCase} from '../ConfigurationTree';

/**
 * One array serves three purposes below, so changing it in place would change all three.
 */
const bannerTypes = ['Banner-L1', 'Banner-L2', 'Banner-L3'];
/**
 * Spread into the kinds that show banners; Channel goes without. The spread copies references, so
 * these kinds share the same arrays. It comes after `horizontal` and `vertical`, and a key of the
 * same name added here would replace theirs.
 */
const banners = {
  tile: bannerTypes,
  highlightedBannerTile: bannerTypes,
  promotionalBanner: bannerTypes,
  background: ['Iconic'],
};

/** By kind of media and purpose, the preferred picture type first. */
const picturesSelectionSchema: Record<string, Record<string, string[]>> = {
  Season: {
    horizontal: [
      'landscape',
      'banner-l1thorizontal',
      'banner-l2thorizontal',
      'banner-l0thorizontal',
      'bannerhorizontal',
      'series_image',
    ],
    vertical: [
      'portrait',
      'banner-l1tvertical',
      'banner-l2tvertical',
      'banner-l0tvertical',
      'bannervertical',
      'boxartvertical',
      'series_image',
    ],
    ...banners,
  },
  Series: {
    horizontal: ['landscape', 'bannerhorizontal', 'programlogohorizontal', 'series_image'],
    vertical: ['portrait', 'bannervertical', 'boxartvertical', 'series_image'],
    ...banners,
    movieFrameBackground: ['Iconic'],
  },
  Channel: {
    fastChannelBanner: ['background-horizontal', 'background-vertical'],
    logo: ['Logo', 'LogoHorizontal'],
    virtualChannelBanner: ['Logo', 'LogoHorizontal'],
  },
  Title: {
    horizontal: ['boxcover', 'banner'],
    vertical: ['poster', 'banner'],
    ...banners,
    movieFrameBackground: ['Iconic'],
  },
  Event: {
    ...banners,
    movieFrameBackground: ['Iconic'],
  },
};

/**
 * The casts shape the type of the configuration: `as string | null` lets a layer clear a slug with
 * null, and `as StylingUseCase[]` keeps the list from accepting just any string. A higher layer
 * replaces a nested record whole, so one that sets only `Limit` in SwimlaneEventsLimit loses both
 * hour values. The schema states the same defaults and a test compares the two, so a value changed
 * here must be changed there as well.
 */
export const interfaceDefaults = {
  UI: {
    InactivityHomeScreenTimeout: 30,
    InactivityReactionTimeout: 180,
    InactivityTimeout: 120,
    PicturesSelectionSchema: picturesSelectionSchema,
    UXMCustomerFeedbackSlug: '',
    AppStoreRedirectionBanner: {
      AmazonAppStoreURI: '',
      AppleAppStoreURI: '',
      GoogleAppStoreURI: '',
      UXMAppStoreRedirectionSlug: '',
    } as Record<string, string>,
    BlockedMobileWebApp: false,
    UXMLoginSlug: 'zelvo-login' as string | null,
    UXMPurchaseMessageSlug: 'zelvo-purchase-message' as string | null,
    UXMPurchaseTermsSlug: 'zelvo-purchase-terms' as string | null,
    UXMOxxoPurchaseTermsSlug: 'zelvo-oxxo-purchase-terms' as string | null,
    UXMRegistrationSlug: 'zelvo-registration-page' as string | null,
    UXMWelcomePageSlug: '',
    StylingDefaultName: 'zelvo5' as string | null,
    StylingTriggeringUseCases: [
      'profile-change',
      'home-screen-indicator',
      'notification',
    ] as StylingUseCase[],
    StylingRefreshInterval: 60,
    StylingClearOnLogout: false,
    DiagnosticsOptionsPin: '6083',
    HelpURL: '',
    SwimlaneContentLimit: 0,
    FastScrollSpeed: {
      EPGGrid: {
        VerticalVelocityMin: 15,
        VerticalVelocityMax: 45,
        VerticalAcceleration: 3000,
        HorizontalVelocityMin: 4,
        HorizontalVelocityMax: 12,
        HorizontalAcceleration: 3000,
      },
    },
    SwimlaneAutorefreshIdleTime: 15,
    BlockedRegisteredDevicesScreen: false,
    PasswordResetEnabled: false,
    EnabledLegalFooter: false,
    EnabledNewMediaDetails: false,
    EnabledOneChannelUI: false,
    EnabledChangeEmail: false,
    EnabledShareMedia: false,
    VerificationCodeExpirationTime: 10,
    ChangeEmailLinkExpirationTime: 10,
    SwimlaneEventsLimit: {Limit: 50, CategoryHoursAhead: 12, RecommendationsHoursAhead: 60},
    ShowEpisodeTitle: false,
    Metadata: {HideEpisodeMetadata: false, ShowEpisodeDuration: false},
    EnabledAccountDeletion: false,
    AccountDeletionVerificationCodeExpirationTime: 10,
  },
  Languages: {AvailableUILanguages: ['en'], AvailableContentLanguages: ['en', 'fr', 'de', 'es', 'nl', 'ja']},
  ProfileSettings: {
    AvailableDateFormats: [{label: '', value: 'DD/MM/YYYY'}] as DateTimeFormatOption[],
    AvailableTimeFormats: [{label: 'common.timeFormats.24h', value: 'HH:mm'}] as DateTimeFormatOption[],
    DefaultDateFormat: 'DD/MM/YYYY' as string | null,
    DefaultTimeFormat: 'HH:mm' as string | null,
    DefaultProfilePin: '' as string | null,
    DefaultUILanguage: 'en',
    DefaultAudioLanguage: 'auto',
    DefaultSubtitlesLanguage: 'off',
  },
  ParentalControl: {
    AdultAge: 18,
    PCPolicy: 'AgeBased' as PCType,
    RearmDelay: 86_400,
    EnabledProtectAdultContentByDefault: false,
    EnabledProtectAdultContentToggle: false,
  },
};
