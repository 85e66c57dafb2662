// What the browser build gets for `react-native`: the web implementation and the few names it lacks.
export * from 'react-native-web';
export {Animated} from './Animated';
export {TurboModuleRegistry} from './TurboModuleRegistry';
