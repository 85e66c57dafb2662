/*
 * Collects the stories into the one list that the catalogue page and the browser test read.
 */
import {checkboxStory} from './Checkbox.stories';
import {ctaTileStory} from './CtaTile.stories';
import {focusableTextInputStory} from './FocusableTextInput.stories';
import {iconStory} from './Icon.stories';
import {playerProgressBarStory} from './PlayerProgressBar.stories';
import {popupStory} from './Popup.stories';
import {quotaBarStory} from './QuotaBar.stories';
import {toastStory} from './Toast.stories';
import {toggleStory} from './Toggle.stories';
import {zelvoButtonStory} from './ZelvoButton.stories';
import {zelvoTagStory} from './ZelvoTag.stories';
import {zelvoTextStory} from './ZelvoText.stories';

/**
 * The order here is the order of the buttons on the page. Titles must be unique, since a story is
 * looked up by title and the first match wins.
 */
export const storyModules = [
  checkboxStory,
  iconStory,
  focusableTextInputStory,
  ctaTileStory,
  zelvoButtonStory,
  zelvoTagStory,
  zelvoTextStory,
  playerProgressBarStory,
  popupStory,
  quotaBarStory,
  toastStory,
  toggleStory,
];
