const SVG = 'http://www.w3.org/2000/svg';
const XLINK = 'http://www.w3.org/1999/xlink';

/** What makes two pictures the same; all else belongs to the place in which each is shown. */
const OWN = ['xlink:href', 'x', 'y', 'width', 'height', 'preserveAspectRatio', 'data-seen', 'data-mask'];

/** Writes a picture that the page shows several times, such as a repeated photo, into the drawing once. */
export function sharePictures(root: SVGSVGElement): void {
  const keyOf = (image: Element): string => JSON.stringify(OWN.map((name) => image.getAttribute(name)));
  const repeated = [...Map.groupBy(root.querySelectorAll('image'), keyOf).values()].filter(
    ({ length }) => length > 1,
  );
  if (!repeated.length) return;
  const store = document.createElementNS(SVG, 'defs');
  repeated.forEach((images, index) => {
    const picture = images[0]!.cloneNode() as Element;
    for (const { name } of [...picture.attributes]) if (!OWN.includes(name)) picture.removeAttribute(name);
    picture.id = `PICTURE_${index}`;
    store.append(picture);
    for (const image of images) showAgain(image, picture.id);
  });
  root.prepend(store);
}

function showAgain(image: Element, id: string): void {
  const use = document.createElementNS(SVG, 'use');
  for (const attribute of [...image.attributes])
    if (!OWN.includes(attribute.name)) use.setAttributeNode(attribute.cloneNode() as Attr);
  use.setAttributeNS(XLINK, 'xlink:href', `#${id}`);
  image.replaceWith(use);
}
