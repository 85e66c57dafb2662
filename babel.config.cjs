// Only the Android bundle goes through Babel; the browser build needs none of it.
module.exports = {presets: ['module:@react-native/babel-preset'], plugins: ['react-native-worklets/plugin']};
