export {useSettingsNavigators, useSettingsRouteProps} from './SettingsNavigationContext';
export {shouldAuthorizeWithAdultProfile} from './settingsRules';
export {withPinProtection} from './withPinProtection';
