import type shaka from 'shaka-player/dist/shaka-player.compiled-es2021.js';
import type {Shaka} from './loadShaka';

/**
 * The library's own manager of renditions, but for a leak: with each stream it listens anew whether the picture has moved
 * to a window of its own, for good. It needs that only where renditions follow the picture's size.
 */
export function createAbrManager({abr}: Shaka): shaka.extern.AbrManager {
  const manager = new abr.SimpleAbrManager();
  const setMediaElement = manager.setMediaElement.bind(manager);
  manager.setMediaElement = element => {
    const listen = element.addEventListener.bind(element);
    element.addEventListener = (type: string, ...rest: [EventListener]) => {
      if (!type.endsWith('pictureinpicture')) listen(type, ...rest);
    };
    setMediaElement(element);
    Reflect.deleteProperty(element, 'addEventListener');
  };
  return manager;
}
