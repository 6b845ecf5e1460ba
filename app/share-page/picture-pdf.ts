/*
 * Writes a PDF by hand in which each JPEG fills one page. `picturePdf` adds the catalog, the page
 * list and three objects for each picture to a PdfBody, which counts bytes as it goes. `end` must
 * come last, as it turns the places noted so far into the closing table.
 */
import type { Size } from '@vantelle/design-format';

const POINTS = 72;
const START = new Uint8Array([
  0x25, 0x50, 0x44, 0x46, 0x2d, 0x31, 0x2e, 0x34, 0x0a, 0x25, 0xe2, 0xe3, 0xcf, 0xd3, 0x0a,
]);

/** A JPEG that fills a page. */
interface PdfPicture extends Size {
  bytes: Uint8Array<ArrayBuffer>;
}

/** Objects of a PDF as they are written, each with the place that the table at the end names. */
class PdfBody {
  readonly parts: Uint8Array<ArrayBuffer>[] = [START];
  /**
   * Indexed by object number. The numbers must run from 1 without a gap, since the table tells
   * objects apart only by their order.
   */
  readonly #places: number[] = [];
  #length = START.length;

  add(number: number, dictionary: string, stream?: Uint8Array<ArrayBuffer>): void {
    this.#places[number] = this.#length;
    const inner = stream ? ` /Length ${stream.length}` : '';
    this.#write(`${number} 0 obj\n<< ${dictionary}${inner} >>\n`);
    if (stream) {
      this.#write('stream\n');
      this.#push(stream);
      this.#write('\nendstream\n');
    }
    this.#write('endobj\n');
  }

  end(): void {
    const start = this.#length;
    // Each entry must be exactly 20 bytes long, so the space before the line break has to stay.
    const places = this.#places.slice(1).map((place) => `${String(place).padStart(10, '0')} 00000 n \n`);
    // One more than the objects, for the free entry 0 that opens the table.
    const count = places.length + 1;
    this.#write(`xref\n0 ${count}\n0000000000 65535 f \n${places.join('')}`);
    this.#write(`trailer\n<< /Size ${count} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`);
  }

  #write(text: string): void {
    this.#push(new TextEncoder().encode(text));
  }

  #push(bytes: Uint8Array<ArrayBuffer>): void {
    this.parts.push(bytes);
    this.#length += bytes.length;
  }
}

/** A PDF in which each picture fills a page of this size, in inches. */
export function picturePdf(pictures: readonly PdfPicture[], { width, height }: Size): Blob {
  // A side of 8.5 inches becomes 612; the plus sign drops the zeros that `toFixed` leaves.
  const [wide, high] = [width, height].map((side) => +(side * POINTS).toFixed(3));
  const body = new PdfBody();
  // Page, drawing commands and image follow each other: 3, 4, 5 for the first picture, 6, 7, 8 for
  // the second.
  const numberOf = (index: number): number => 3 + 3 * index;
  const pages = pictures.map((_, index) => `${numberOf(index)} 0 R`);
  body.add(1, '/Type /Catalog /Pages 2 0 R');
  body.add(2, `/Type /Pages /Count ${pages.length} /Kids [${pages.join(' ')}]`);
  for (const [index, { bytes, ...size }] of pictures.entries()) {
    const page = numberOf(index);
    const resources = `/Resources << /XObject << /P ${page + 2} 0 R >> >>`;
    body.add(
      page,
      `/Type /Page /Parent 2 0 R /MediaBox [0 0 ${wide} ${high}] ${resources} /Contents ${page + 1} 0 R`,
    );
    // An image is drawn one unit wide and high, so the matrix stretches it to the page, whatever
    // its own proportions.
    body.add(page + 1, '', new TextEncoder().encode(`${wide} 0 0 ${high} 0 0 cm /P Do`));
    const picture = `/Type /XObject /Subtype /Image /Width ${size.width} /Height ${size.height}`;
    // The JPEG's bytes go in undecoded, so they must have three colour channels and the width and
    // height given here.
    body.add(page + 2, `${picture} /ColorSpace /DeviceRGB /BitsPerComponent 8 /Filter /DCTDecode`, bytes);
  }
  body.end();
  return new Blob(body.parts, { type: 'application/pdf' });
}
