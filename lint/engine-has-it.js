const lacking = new Set([
  'toSorted',
  'toReversed',
  'toSpliced',
  'groupBy',
  'withResolvers',
  'structuredClone',
]);

/** What the types offer, but the script engine of Android or an older television lacks. */
export default {
  create(context) {
    if (/\.test\.tsx?$|\/(operator|journeys|bench|scripts|testing|android)\//.test(context.filename))
      return {};
    return {
      CallExpression({callee}) {
        const name = callee.property?.name ?? callee.name;
        const isOwn = name === 'groupBy' && !['Object', 'Map'].includes(callee.object?.name);
        if (lacking.has(name) && !isOwn)
          context.report({node: callee, message: `Not every device has \`${name}\`.`});
      },
    };
  },
};
