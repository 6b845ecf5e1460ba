import type { Constant } from './constants.ts';
import type { GraphNode } from './graph-def.ts';
import type { Attribute } from './onnx.ts';

/** What an operator's rule may use to write its node. */
export interface Writing {
  node: GraphNode;
  /** The name of one of the node's inputs. */
  input(index: number): string;
  /** The names of them all. */
  inputs(): string[];
  /** The fixed value of one of its inputs. */
  constant(input: number): Constant;
  scale(axis: 0 | 1): number;
  /** Writes a node of the model and answers its output's name. */
  add(op: string, inputs: readonly string[], attributes?: Readonly<Record<string, Attribute>>): string;
  floats(dims: readonly number[], values: ArrayLike<number>): string;
  wholes(values: readonly number[]): string;
}

type Rule = (writing: Writing) => string;

const same =
  (op: string): Rule =>
  ({ add, inputs }) =>
    add(op, inputs());

const wordOf = ({ attr }: GraphNode, name: string): string =>
  Buffer.from(attr[name]?.s ?? '', 'base64').toString();

const numbersOf = ({ attr }: GraphNode, name: string): number[] =>
  (attr[name]?.list?.i ?? []).map((value) => Number(value));

/** Pictures lie with their channels last; only a convolution wants them first. */
const conv2d: Rule = ({ node, input, constant, add, floats }) => {
  if (wordOf(node, 'data_format') === 'NCHW') throw new Error(`${node.name}: channels first`);
  const { dims, values } = constant(1);
  const [height, width, from, to] = dims as [number, number, number, number];
  const turned = new Float32Array(values.length);
  for (let i = 0; i < values.length; i++) {
    const out = i % to;
    const rest = Math.floor(i / to);
    const channel = rest % from;
    const place = Math.floor(rest / from);
    turned[(out * from + channel) * height * width + place] = values[i]!;
  }
  const filter = floats([to, from, height, width], turned);
  const picture = add('Transpose', [input(0)], { perm: [0, 3, 1, 2] });
  const made = add('Conv', [picture, filter], {
    auto_pad: wordOf(node, 'padding') === 'SAME' ? 'SAME_UPPER' : 'VALID',
    strides: numbersOf(node, 'strides').slice(1, 3),
    dilations: (node.attr.dilations ? numbersOf(node, 'dilations') : [1, 1, 1, 1]).slice(1, 3),
  });
  return add('Transpose', [made], { perm: [0, 2, 3, 1] });
};

/** With everything but the picture fixed, it is one factor and one addend a channel. */
const batchNorm: Rule = ({ node, input, constant, add, floats }) => {
  if (node.attr.is_training?.b !== false) throw new Error(`${node.name}: still in training`);
  const [scale, offset, mean, variance] = [1, 2, 3, 4].map((input) => constant(input).values);
  const factors = Array.from(
    scale!,
    (value, i) => value / Math.sqrt(variance![i]! + (node.attr.epsilon?.f ?? 0.0001)),
  );
  const addends = factors.map((factor, i) => offset![i]! - mean![i]! * factor);
  const channels = [factors.length];
  return add('Add', [add('Mul', [input(0), floats(channels, factors)]), floats(channels, addends)]);
};

const pad: Rule = ({ input, constant, add, wholes }) => {
  const amounts = Array.from(constant(1).values);
  const ends = (end: number): number[] => amounts.filter((_, i) => i % 2 === end);
  return add('Pad', [input(0), wholes([...ends(0), ...ends(1)])]);
};

/** Each new pixel takes the old one whose area it lies in. */
const enlarge: Rule = ({ node, input, scale, add, floats }) => {
  if (node.attr.align_corners?.b || node.attr.half_pixel_centers?.b) {
    throw new Error(`${node.name}: this way of resizing isn't supported`);
  }
  const factors = floats([4], [1, scale(0), scale(1), 1]);
  return add('Resize', [input(0), '', factors], {
    mode: 'nearest',
    coordinate_transformation_mode: 'asymmetric',
    nearest_mode: 'floor',
  });
};

const mean: Rule = ({ node, input, constant, add }) =>
  add('ReduceMean', [input(0)], {
    axes: Array.from(constant(1).values),
    keepdims: node.attr.keep_dims?.b ? 1 : 0,
  });

const squaredDifference: Rule = ({ inputs, add }) => {
  const difference = add('Sub', inputs());
  return add('Mul', [difference, difference]);
};

/** Every operator that we know to write so that it computes the same. */
export const OPERATORS: ReadonlyMap<string, Rule> = new Map<string, Rule>([
  ['Add', same('Add')],
  ['AddV2', same('Add')],
  ['BiasAdd', same('Add')],
  ['Conv2D', conv2d],
  [
    'ExpandDims',
    ({ input, constant, add, wholes }) => add('Unsqueeze', [input(0), wholes([constant(1).values[0]!])]),
  ],
  ['FusedBatchNorm', batchNorm],
  ['Identity', same('Identity')],
  ['Mean', mean],
  ['Mul', same('Mul')],
  ['Pad', pad],
  ['Relu', same('Relu')],
  ['ResizeNearestNeighbor', enlarge],
  ['Rsqrt', ({ inputs, add }) => add('Reciprocal', [add('Sqrt', inputs())])],
  ['Sigmoid', same('Sigmoid')],
  ['SquaredDifference', squaredDifference],
  [
    'Squeeze',
    ({ node, input, add, wholes }) => add('Squeeze', [input(0), wholes(numbersOf(node, 'squeeze_dims'))]),
  ],
  ['Sub', same('Sub')],
]);
