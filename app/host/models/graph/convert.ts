import { Constants, type WeightGroup } from './constants.ts';
import { readGraphDef, type GraphNode } from './graph-def.ts';
import { FLOAT, INT64, modelProto, tensorProto, type OnnxNode, type Port } from './onnx.ts';
import { OPERATORS } from './operators.ts';
import { GraphNodes } from './graph-nodes.ts';

export interface PublishedGraph {
  pb: Uint8Array;
  manifest: readonly WeightGroup[];
  /** The weight files by their names. */
  shards: Readonly<Record<string, Uint8Array>>;
  /** The node whose output is the model's result. */
  outputName: string;
}

const channelsOf = ({ attr }: GraphNode): number => Number(attr.shape?.shape?.dim?.at(-1)?.size ?? NaN);

/** The picture, with its three channels, goes in before the style. */
function inputPorts(nodes: readonly GraphNode[]): [picture: Port, style: Port] {
  const inputs = nodes.filter(({ op }) => op === 'Placeholder');
  const picture = inputs.find((node) => channelsOf(node) === 3) ?? inputs[0];
  const style = inputs.find((node) => node !== picture);
  if (!picture || !style || inputs.length > 2) throw new Error('a picture and a style must go in');
  return [
    { name: picture.name, dims: [1, 'height', 'width', 3] },
    { name: style.name, dims: [1, 1, 1, 100] },
  ];
}

/**
 * Turns a published painting network into a model for the runtime. Whatever can't be turned exactly ends it with an
 * error. The painted picture has the size of the one that goes in: what the network adds at the edges is cut off.
 */
export function convert({ pb, manifest, shards, outputName }: PublishedGraph): Uint8Array {
  const graph = readGraphDef(pb);
  const nodes = new GraphNodes(graph);
  const constants = new Constants(graph, manifest, shards);
  const needed = nodes.walk(outputName);
  const inputs = inputPorts(needed);

  const written: OnnxNode[] = [];
  const values = new Map<string, Uint8Array>();
  /** The output of the model's node that took the place of one of the graph's. */
  const outputs = new Map(inputs.map(({ name }) => [name, name]));
  const keep = (
    name: string,
    ...rest: [number[], typeof FLOAT | typeof INT64, ArrayLike<number>]
  ): string => {
    if (!values.has(name)) values.set(name, tensorProto(name, ...rest));
    return name;
  };
  const writer = (owner: string) => {
    let part = 0;
    const next = (): string => `${owner}#${++part}`;
    return {
      add: (op: string, from: readonly string[], attributes?: OnnxNode['attributes']): string => {
        const output = next();
        written.push({ op, inputs: from, output, attributes });
        return output;
      },
      floats: (dims: readonly number[], list: ArrayLike<number>) => keep(next(), [...dims], FLOAT, list),
      wholes: (list: readonly number[]) => keep(next(), [list.length], INT64, list),
    };
  };
  const outputOf = (node: GraphNode): string => {
    const output = outputs.get(node.name);
    if (output !== undefined) return output;
    const { dims, whole, values: list } = constants.of(node);
    return keep(node.name, dims, whole ? INT64 : FLOAT, list);
  };

  for (const node of needed) {
    if (node.op === 'Const' || node.op === 'Placeholder') continue;
    const rule = OPERATORS.get(node.op);
    if (!rule) throw new Error(`${node.op} isn't supported`);
    const from = nodes.inputsOf(node);
    const output = rule({
      node,
      ...writer(node.name),
      // Only what a rule asks for becomes a constant of the model.
      input: (index) => outputOf(from[index]!),
      inputs: () => from.map(outputOf),
      constant: (input) => constants.of(from[input]!),
      scale: (axis) => nodes.scaleOf(node, axis, constants),
    });
    outputs.set(node.name, output);
  }

  const { add, wholes } = writer('painted');
  const [picture] = inputs;
  const size = add('Slice', [add('Shape', [picture.name]), wholes([1]), wholes([3])]);
  const painted = outputs.get(nodes.find(outputName).name)!;
  written.push({ op: 'Slice', inputs: [painted, wholes([0, 0]), size, wholes([1, 2])], output: 'painted' });
  const output = { name: 'painted', dims: [1, 'height', 'width', 3] };
  return modelProto({ nodes: written, constants: [...values.values()], inputs, output });
}
