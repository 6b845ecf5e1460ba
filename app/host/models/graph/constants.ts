/*
 * Collects the fixed values of a graph's constants in one map by name, from which `of` answers.
 * The constructor first cuts the joined bytes of each weight group into tensors, in the order of
 * its list, and then adds the constants that stand in the graph itself. Unsuitable weights end the
 * construction with an error, while a constant without readable values fails only when it is asked
 * for.
 */
import type { Graph, GraphNode, GraphTensor } from './graph-def.ts';

export interface Constant {
  dims: number[];
  whole: boolean;
  values: ArrayLike<number>;
}

/** A list of weight files, and what lies in them one after another. */
export interface WeightGroup {
  paths: string[];
  weights: { name: string; shape: number[]; dtype: string; quantization?: unknown }[];
}

/**
 * No dimensions give 1, the size of a single number.
 */
const sizeOf = (dims: readonly number[]): number => dims.reduce((size, dim) => size * dim, 1);

/** Four bytes a number, in the order of small machines. */
function numbersIn(bytes: Uint8Array, whole: boolean): ArrayLike<number> {
  // The copy has a buffer of its own that starts at 0; a `subarray` shares its group's buffer, and
  // the views below would then span all of it.
  const { buffer } = Uint8Array.from(bytes);
  return whole ? new Int32Array(buffer) : new Float32Array(buffer);
}

function fromGraph({ dtype, tensorShape, tensorContent, floatVal, intVal }: GraphTensor): Constant | null {
  const whole = dtype === 'DT_INT32';
  const dims = (tensorShape?.dim ?? []).map(({ size }) => Number(size));
  if (tensorContent) return { dims, whole, values: numbersIn(Buffer.from(tensorContent, 'base64'), whole) };
  const given = whole ? intVal : floatVal;
  // With dims [2, 2] and the list [5, 7] the values become 5, 7, 7, 7; an empty list has nothing
  // to repeat.
  if (!given?.length) return null;
  // The last one stands for all that follow.
  return { dims, whole, values: Array.from({ length: sizeOf(dims) }, (_, i) => given[i] ?? given.at(-1)!) };
}

/** The values of a graph's constants: some stand in the graph, most in its weight files. */
export class Constants {
  readonly #known = new Map<string, Constant>();

  constructor(graph: Graph, manifest: readonly WeightGroup[], files: Readonly<Record<string, Uint8Array>>) {
    for (const { paths, weights } of manifest) {
      // Joined before cutting, so a tensor may begin in one file and end in the next.
      const bytes = Buffer.concat(
        paths.map((path) => {
          if (!Object.hasOwn(files, path)) throw new Error(`missing ${path}`);
          return files[path]!;
        }),
      );
      let at = 0;
      for (const { name, shape, dtype, quantization } of weights) {
        if ((dtype !== 'float32' && dtype !== 'int32') || quantization) {
          throw new Error(`${name}: ${dtype} weights aren't supported`);
        }
        // Shape [3, 3, 2] holds 18 numbers and so takes 72 bytes.
        const end = at + 4 * sizeOf(shape);
        if (end > bytes.length) throw new Error(`${name}: the weight files are too short`);
        const whole = dtype === 'int32';
        this.#known.set(name, { dims: shape, whole, values: numbersIn(bytes.subarray(at, end), whole) });
        at = end;
      }
    }
    for (const { name, op, attr } of graph.node) {
      // Values from the weight files win over those in the graph.
      const value = op === 'Const' && !this.#known.has(name) ? fromGraph(attr.value?.tensor ?? {}) : null;
      if (value) this.#known.set(name, value);
    }
  }

  of({ name, op }: GraphNode): Constant {
    const value = this.#known.get(name);
    if (op !== 'Const' || !value) throw new Error(`${name} has no fixed value`);
    return value;
  }
}
