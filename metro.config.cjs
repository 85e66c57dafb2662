const path = require('node:path');
const {getDefaultConfig, mergeConfig} = require('@react-native/metro-config');

module.exports = mergeConfig(getDefaultConfig(__dirname), {
  reporter: {update: event => event.type === 'bundling_error' && console.error(event.error.message)},
  // The variant is written into the code.
  cacheVersion: `platform-${process.env.PLATFORM ?? ''}`,
  resolver: {
    blockList: ['android', 'dist', 'operator'].map(folder => new RegExp(`^${path.join(__dirname, folder)}/`)),
    resolveRequest: (context, name, platform) =>
      context.resolveRequest(
        context,
        name.startsWith('@/') ? path.join(__dirname, name.slice(2)) : name,
        platform,
      ),
  },
});
