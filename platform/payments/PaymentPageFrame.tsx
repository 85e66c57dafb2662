interface PaymentPageFrameProps {
  address: string;
  width: number;
  height: number;
  /** Without an address while the page is of another origin; null when the frame holds none. */
  onLoad: (page: {address?: string} | null) => void;
}

function readPage({contentWindow}: HTMLIFrameElement) {
  if (!contentWindow) return null;
  try {
    return {address: contentWindow.location.href};
  } catch {
    return {};
  }
}

/** A page of a payment system within ours. */
export const PaymentPageFrame = ({address, width, height, onLoad}: PaymentPageFrameProps) => (
  <iframe
    title="Payment"
    src={address}
    style={{width, height, border: 0}}
    onLoad={event => onLoad(readPage(event.currentTarget))}
  />
);
