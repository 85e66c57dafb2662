/** The outlet just above the tab bar, in its middle. */
export const bottomTabBarPortalName = 'BottomTabBarPortal';
/** The outlet that fills the screen above the tab bar and takes no touches. */
export const bottomTabBarBackgroundPortalName = 'BottomTabBarPortalBackground';
