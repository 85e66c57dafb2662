import path from 'node:path';

export const root = path.resolve(import.meta.dirname, '..');

/** The path from the root that a file imports; nothing for a library. */
export const importTarget = (source, file) => {
  if (source.startsWith('@/')) return source.slice(2);
  if (source.startsWith('.')) return path.relative(root, path.resolve(path.dirname(file), source));
  return undefined;
};

/** A visitor for every way to import. */
export const onImports = check => {
  const visit = node => {
    if (typeof node.source?.value === 'string') check(node, node.source.value);
  };
  return {
    ImportDeclaration: visit,
    ExportNamedDeclaration: visit,
    ExportAllDeclaration: visit,
    ImportExpression: visit,
  };
};
