// Only the Android bundle goes through Babel; the browser build needs none of it.

/** Which variant is built: "androidlauncher", or the plain application. */
const definePlatform = ({types}) => ({
  visitor: {
    ReferencedIdentifier(name) {
      if (name.node.name === '__PLATFORM__')
        name.replaceWith(types.stringLiteral(process.env.PLATFORM ?? ''));
    },
  },
});

module.exports = {
  presets: ['module:@react-native/babel-preset'],
  plugins: [definePlatform, 'react-native-worklets/plugin'],
};
