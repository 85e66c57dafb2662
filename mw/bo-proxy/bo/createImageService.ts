import {DynamicImageService, ImageFormats, imageFormatsSupported} from '@/foundation/images';
import {mw} from '@/mw/mw';

/** It asks for the smallest format that the device shows, as soon as that is known. */
export function createImageService(url: string): DynamicImageService {
  const securityKey = mw.configuration.environment.ImageServiceSecurityKey ?? '';
  const service = new DynamicImageService(url, {securityKey});
  void imageFormatsSupported.then(({webp, avif}) => {
    if (webp) service.setImageFormat(ImageFormats.WEBP);
    else if (avif) service.setImageFormat(ImageFormats.AVIF);
  });
  return service;
}
