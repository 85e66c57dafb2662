export {ListItem, type ListItemProps} from './ListItem';
export {listViewHorizontalSpace} from './listStyles';
export {ListView, type ListViewItem, type ListViewProps} from './ListView';
export {ListViewSection} from './ListViewSection';
export {ZelvoHorizontalScrollView, ZelvoVerticalScrollView} from './nativeScrollViews';
export {fixFlatlistRTLOffset, useFlatlistRTLOffsetFix, useFlatlistRTLOffsetMapper} from './rtlOffsets';
export {useContainerStyle} from './useContainerStyle';
export {ZelvoFlatList} from './ZelvoFlatList';
