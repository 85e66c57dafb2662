/** How servers are told of the kind of device. */
export enum ZelvoDeviceType {
  iPhone = 'iphone',
  iPad = 'ipad',
  AppleTV = 'tvos',
  AndroidPhone = 'android-mobile',
  AndroidTablet = 'android-tablet',
  AndroidTV = 'android-tv',
  Tizen = 'tizen',
  Vidaa = 'vidaaOS',
  WebOS = 'lgwebos',
  Browser = 'web',
  PhoneBrowser = 'phonebrowser',
  TabletBrowser = 'tabletbrowser',
}
