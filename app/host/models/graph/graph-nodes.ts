import type { Constants } from './constants.ts';
import type { Graph, GraphNode } from './graph-def.ts';

/** The node behind a reference, which may name one of its outputs or only its end. */
const nodeName = (reference: string): string => reference.replace(/^\^/, '').replace(/:\d+$/, '');

/** Finds the nodes of a graph by the references of others. */
export class GraphNodes {
  readonly #nodes: ReadonlyMap<string, GraphNode>;

  constructor({ node }: Graph) {
    this.#nodes = new Map(node.map((one) => [one.name, one]));
  }

  find(reference: string): GraphNode {
    const name = nodeName(reference);
    const node = this.#nodes.get(name);
    if (!node) throw new Error(`missing ${name}`);
    return node;
  }

  /** What a node reads, without the nodes that it only waits for. */
  inputsOf = ({ input }: GraphNode): GraphNode[] =>
    input.filter((reference) => !reference.startsWith('^')).map((reference) => this.find(reference));

  /** Every node that the output needs, each after those that feed it. */
  walk(outputName: string): GraphNode[] {
    const visited = new Set<GraphNode>();
    const ordered: GraphNode[] = [];
    const visit = (reference: string): void => {
      const node = this.find(reference);
      if (visited.has(node)) return;
      visited.add(node);
      // The second input of a resize is its new size, which is read as a factor.
      node.input.slice(0, node.op === 'ResizeNearestNeighbor' ? 1 : undefined).forEach(visit);
      ordered.push(node);
    };
    visit(outputName);
    return ordered;
  }

  /** By how much a resize enlarges the height (0) or the width (1). */
  scaleOf(resize: GraphNode, axis: 0 | 1, constants: Constants): number {
    const size = this.inputsOf(this.inputsOf(resize)[1]!)[axis]!;
    if (size.op === 'StridedSlice') return 1;
    if (size.op !== 'Mul') throw new Error(`size from ${size.op}`);
    const factor = this.inputsOf(size).find(({ op }) => op === 'Const');
    if (!factor) throw new Error(`no scale for ${size.name}`);
    return constants.of(factor).values[0]!;
  }
}
