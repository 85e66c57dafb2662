/*
 * Lays out the row of page buttons: arrows on both sides, a window of pages between them and,
 * where the window leaves out an end, that end behind an ellipsis. getPageWindow decides what is
 * shown, and each button works out its own target. The bar holds no state: a press goes to
 * handleChange, and the parent passes the new page back.
 */
import {FocusParent} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {PaymentText} from '@/components/payments/shared/PaymentText';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {NavigationButton} from './NavigationButton';
import {getPageWindow, NavigationButtonType as Type} from './paging';

const {xsmall, small} = dimensions.margins;
const styles = createStyles({
  bar: {flexDirection: 'row', justifyContent: 'center', alignItems: 'center', gap: isPhone ? xsmall : small},
});

interface Props {
  totalPages: number;
  currentPage: number;
  handleChange: (page: number) => void;
}

export function PaginationBar({totalPages, currentPage, handleChange}: Props) {
  const {hasFirst, pages, hasLast} = getPageWindow(currentPage, totalPages);
  // Arrows come without a page: they are keyed by type, count from the current page and are never
  // selected. Numbers are keyed by page, which stays unique because First and Last appear only
  // when the window excludes them.
  const button = (type: Type, page?: number) => (
    <NavigationButton
      // By page: the pressed button keeps the focus while the window moves.
      key={page ?? type}
      type={type}
      currentPage={page ?? currentPage}
      total={totalPages}
      isSelected={page === currentPage}
      pressHandler={handleChange}
    />
  );
  const ellipsis = (key: string) => (
    <PaymentText key={key} textType={TextType.PagerButton}>
      …
    </PaymentText>
  );
  return (
    <FocusParent enterStrategy="topLeft" style={styles.bar}>
      {[
        button(Type.DecrementExtra),
        button(Type.Decrement),
        ...(hasFirst ? [button(Type.First, 1), ellipsis('before')] : []),
        ...pages.map(page => button(Type.Page, page)),
        ...(hasLast ? [ellipsis('after'), button(Type.Last, totalPages)] : []),
        button(Type.Increment),
        button(Type.IncrementExtra),
      ]}
    </FocusParent>
  );
}
PaginationBar.displayName = 'PaginationBar';
