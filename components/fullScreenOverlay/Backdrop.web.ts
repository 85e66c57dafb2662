// A browser fades it by style alone.
export {View as Backdrop} from 'react-native';
