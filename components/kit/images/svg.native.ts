export {Circle, Defs, RadialGradient, Rect, Stop, Svg} from 'react-native-svg';
