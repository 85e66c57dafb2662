export {FloatingBubble, type FloatingBubbleHandle} from './FloatingBubble';
export {
  floatingBubbleLineWidth,
  FloatingBubblePlacement,
  FloatingBubbleType,
  FloatingBubbleTypes,
} from './FloatingBubbleTypes';
export {Tooltip} from './Tooltip';
