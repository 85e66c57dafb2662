const path = require('node:path');
const {getDefaultConfig, mergeConfig} = require('@react-native/metro-config');
const {brandFiles} = require('./packages/brand/brandFiles.mjs');

/** "@/" is this folder, and of the brand's files some may lie in another one. */
const findFile = name => {
  if (!name.startsWith('@/')) return name;
  return brandFiles[name] ?? path.join(__dirname, name.slice(2));
};

module.exports = mergeConfig(getDefaultConfig(__dirname), {
  reporter: {update: event => event.type === 'bundling_error' && console.error(event.error.message)},
  // Both are written into the code.
  cacheVersion: JSON.stringify([process.env.PLATFORM, process.env.LOCAL_CONFIGURATION]),
  resolver: {
    blockList: ['android', 'dist', 'operator'].map(folder => new RegExp(`^${path.join(__dirname, folder)}/`)),
    resolveRequest: (context, name, platform) => context.resolveRequest(context, findFile(name), platform),
  },
});
