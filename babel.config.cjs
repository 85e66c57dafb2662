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

/** A device finds no configuration beside the script: an operator's own one is built in. */
const localConfiguration = ({template}) => ({
  visitor: {
    VariableDeclarator({node}, {filename}) {
      const layer = process.env.LOCAL_CONFIGURATION;
      if (!layer || node.id.name !== 'localConfig' || !filename.endsWith('/localConfig.ts')) return;
      node.init = template.expression(`({Enabled: true, ...${layer}})`, {placeholderPattern: false})();
    },
  },
});

module.exports = {
  presets: ['module:@react-native/babel-preset'],
  plugins: [definePlatform, localConfiguration, 'react-native-worklets/plugin'],
};
