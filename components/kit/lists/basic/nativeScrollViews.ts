import {ScrollView} from 'react-native';

export const ZelvoHorizontalScrollView = ScrollView;
export const ZelvoVerticalScrollView = ScrollView;
