import {box, sized} from './byDevice';

export const screens = {
  mainMenu: {height: 120, marginHorizontal: 72, focusLineHeight: 6},
  screen: {
    container: {paddingTop: sized(40, 16), paddingHorizontal: sized(72, 24, 16)},
    settings: {container: {paddingTop: sized(40, 16)}},
    header: {height: sized(120, 60, 50)},
  },
  sideMenu: {width: 440},
  backButton: {size: sized(48, 24), top: sized(40, 16), left: sized(24, 16)},
  logo: {default: box([180, 60], [120, 40]), credentials: box([335, 112], [255, 85])},
  tabBar: {
    actionsHeight: 50,
    paddingTop: 8,
    paddingBottomOverSafeArea: (inset: number) => (inset > 0 ? 0 : 8),
  },
  notificationPanel: {width: 640, box: box([520, 140])},
  infoView: {
    channelIconBoxHeight: sized(140, 100),
    progressBarHeight: sized(4, 2),
    progressBarPaddingTop: sized(12, 0),
    progressBarWidth: 400,
    synopsisWidth: 900,
  },
  registration: {
    imageWidth: sized(720, 420, 300),
    maxScreenWidth: sized(1200, 800),
    stepContainer: {width: sized(900, 600)},
    logo: box([335, 112], [255, 85]),
    errorPopup: {width: 900},
  },
  wizard: {
    title: {height: sized(120, 80, 60)},
    configScreen: {doubleBackgroundOverlap: sized(60, 40), horizontalPadding: sized(72, 24, 16)},
    summaryScreen: {
      header: {marginTop: sized(60, 32, 24)},
      profileSwitcher: {
        margin: sized(40, 24, 16),
        icon: sized(96, 64),
        actionButton: {minWidth: sized(240, 200, 160)},
      },
    },
  },
  settings: {
    container: {padding: sized(40, 24, 16), radius: sized(20, 16), labelWidth: sized(400, 300, 200)},
  },
};
