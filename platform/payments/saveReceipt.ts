import {fetchCode} from '../restart/fetchCode';

export interface Receipt {
  fileName: string;
  lines: readonly string[];
  /** "1" for a bar, "0" for a gap. */
  bars: string;
  code: string;
  isRtl: boolean;
}

/** A4 in points; the picture is finer, so that a till can read its print. */
const page = {width: 595, height: 842, margin: 56, lineHeight: 20, scale: 3};
const barcode = {barWidth: 2, height: 100};

function wrap(canvas: globalThis.CanvasRenderingContext2D, text: string): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(/\s+/)) {
    if (line && canvas.measureText(`${line} ${word}`).width > page.width - 2 * page.margin) {
      lines.push(line);
      line = word;
    } else line = `${line} ${word}`.trim();
  }
  return [...lines, line];
}

/** The fonts of a PDF know only Latin letters; the browser's know all. */
function draw({lines, bars, code, isRtl}: Receipt): string {
  const element = Object.assign(document.createElement('canvas'), {
    width: page.width * page.scale,
    height: page.height * page.scale,
  });
  const canvas = element.getContext('2d');
  if (!canvas) throw new globalThis.Error('No canvas to draw the receipt on');
  canvas.scale(page.scale, page.scale);
  canvas.fillStyle = 'white';
  canvas.fillRect(0, 0, page.width, page.height);
  canvas.fillStyle = 'black';
  canvas.font = '13px sans-serif';
  canvas.direction = isRtl ? 'rtl' : 'ltr';
  let y = page.margin;
  for (const line of lines.flatMap(text => wrap(canvas, text))) {
    y += page.lineHeight;
    canvas.fillText(line, isRtl ? page.width - page.margin : page.margin, y);
  }
  y += 2 * page.lineHeight;
  const left = Math.round((page.width - bars.length * barcode.barWidth) / 2);
  for (const {index, 0: bar} of bars.matchAll(/1+/g)) {
    canvas.fillRect(left + index * barcode.barWidth, y, bar.length * barcode.barWidth, barcode.height);
  }
  canvas.textAlign = 'center';
  canvas.fillText(code, page.width / 2, y + barcode.height + page.lineHeight);
  return element.toDataURL('image/png');
}

/** Offers a PDF of one page as a download; absent where no documents are saved. */
export const saveReceipt: ((receipt: Receipt) => Promise<void>) | undefined = async receipt => {
  const {PDFDocument} = await fetchCode(() => import('pdf-lib'));
  const pdf = await PDFDocument.create();
  const {width, height} = page;
  pdf.addPage([width, height]).drawImage(await pdf.embedPng(draw(receipt)), {width, height});
  Object.assign(document.createElement('a'), {
    href: await pdf.saveAsBase64({dataUri: true}),
    download: receipt.fileName,
  }).click();
};
