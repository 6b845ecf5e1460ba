import path from 'node:path';
import { ProductStore } from '@vantelle/vault';
import type { HostContext } from '../../base/context.ts';
import { ProviderPictures } from './provider-pictures.ts';
import type { ProductServices } from './services.ts';

/** The products of a library and their catalogue's pictures, which others ask for before anybody sells something. */
export const productFiles = ({
  vault,
  desktop,
}: HostContext): Pick<ProductServices, 'vault' | 'store' | 'pictures'> => ({
  vault,
  store: new ProductStore(vault.root),
  pictures: new ProviderPictures(path.join(desktop.folders.userData, 'product-pictures')),
});
