export {default as fullscreenApi} from 'fscreen';
