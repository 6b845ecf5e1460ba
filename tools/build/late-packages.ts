import { isBuiltin } from 'node:module';
import type { Plugin } from 'esbuild';

/**
 * The bundler gives whoever loads a CommonJS package with `import()` nothing but its `default`, where Node gives its
 * names, too. So each package that is loaded late gets the names that it has in Node.
 */
export const latePackages: Plugin = {
  name: 'late-packages',
  setup({ onResolve, onLoad }) {
    onResolve({ filter: /^[^./]/ }, ({ kind, path, resolveDir }) =>
      kind === 'dynamic-import' && !isBuiltin(path)
        ? { path: `${path}.mjs`, namespace: 'late-package', pluginData: { name: path, resolveDir } }
        : undefined,
    );
    onLoad({ filter: /.*/, namespace: 'late-package' }, async ({ pluginData: { name, resolveDir } }) => {
      const names = Object.keys(await import(name)).filter((one) => one !== 'module.exports');
      return { contents: `export { ${names.join(', ')} } from '${name}';`, resolveDir };
    });
  },
};
