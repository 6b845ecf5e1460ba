const SIDE = 1200;

type Paint = (context: CanvasRenderingContext2D) => void;

function words(
  context: CanvasRenderingContext2D,
  colour: string,
  lines: [text: string, font: string, y: number][],
) {
  Object.assign(context, { fillStyle: colour, textAlign: 'center', textBaseline: 'middle' });
  for (const [text, font, y] of lines) {
    context.font = font;
    context.fillText(text, SIDE / 2, y);
  }
}

const sun = (context: CanvasRenderingContext2D, radius: number, colour: string) => {
  context.fillStyle = colour;
  context.beginPath();
  context.arc(SIDE / 2, 470, radius, 0, 7);
  context.fill();
};

/** A badge on a clear ground, as most shops print it. */
const logo: Paint = (context) => {
  sun(context, 330, '#e8a33d');
  sun(context, 190, '#f3c968');
  context.fillStyle = '#2c5f56';
  context.beginPath();
  for (const [x, y] of [
    [270, 470],
    [450, 330],
    [600, 480],
    [730, 370],
    [930, 470],
    [810, 725],
    [600, 800],
    [390, 725],
  ] as const)
    context.lineTo(x, y);
  context.fill();
  words(context, '#26443e', [
    ['Still Lake', '700 150px Georgia, serif', 905],
    ['SWIM CLUB', '600 56px Arial, sans-serif', 1020],
  ]);
};

const framed =
  (ground: string, ink: string): Paint =>
  (context) => {
    context.fillStyle = ground;
    context.fillRect(0, 0, SIDE, SIDE);
    Object.assign(context, { strokeStyle: ink, lineWidth: 6 });
    context.strokeRect(60, 60, SIDE - 120, SIDE - 120);
    sun(context, 210, ink);
    words(context, ink, [
      ['Every morning', 'italic 110px Georgia, serif', 830],
      ['at seven', 'italic 110px Georgia, serif', 960],
    ]);
  };

/** Shows at once whether a print lies upright, straight and as wide as it is high. */
const busy: Paint = (context) => {
  for (let i = 0; i < 144; i++) {
    const column = i % 12;
    const row = Math.floor(i / 12);
    context.fillStyle = (column + row) % 2 ? '#1f6feb' : '#ffd33d';
    context.fillRect(column * 100, row * 100, 100, 100);
  }
  Object.assign(context, { strokeStyle: '#e5534b', lineWidth: 14 });
  context.beginPath();
  context.arc(SIDE / 2, SIDE / 2, 420, 0, 7);
  context.stroke();
  words(context, '#111', [
    ['TOP', 'bold 120px Arial, sans-serif', 90],
    ['BOTTOM', 'bold 120px Arial, sans-serif', 1110],
  ]);
};

/** What each mockup is looked at with. */
export const designs: Readonly<Record<string, HTMLCanvasElement>> = Object.fromEntries(
  Object.entries({ logo, light: framed('#f3ead9', '#a5533a'), dark: framed('#1d2b3a', '#f0d9b0'), busy }).map(
    ([name, paint]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: SIDE, height: SIDE });
      paint(canvas.getContext('2d')!);
      return [name, canvas];
    },
  ),
);
