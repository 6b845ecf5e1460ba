import { writeBytes, writeVarint } from './wire.ts';

// The parts of an ONNX model as bytes.

export const FLOAT = 1;
export const INT64 = 7;

/** A named constant of the model. */
export function tensorProto(
  name: string,
  dims: readonly number[],
  type: typeof FLOAT | typeof INT64,
  values: ArrayLike<number>,
): Uint8Array {
  const raw = type === INT64 ? BigInt64Array.from(values, BigInt) : Float32Array.from(values);
  return Buffer.concat([
    ...dims.map((size) => writeVarint(1, size)),
    writeVarint(2, type),
    writeBytes(8, Buffer.from(name)),
    writeBytes(9, new Uint8Array(raw.buffer)),
  ]);
}

export type Attribute = number | string | readonly number[];

const attributeKinds = { number: 2, string: 3, list: 7 };

/** Whole numbers only; the operators that we write have no others. */
function attribute(name: string, value: Attribute): Uint8Array {
  const parts = [writeBytes(1, Buffer.from(name))];
  if (typeof value === 'number') {
    parts.push(writeVarint(3, value), writeVarint(20, attributeKinds.number));
  } else if (typeof value === 'string') {
    parts.push(writeBytes(4, Buffer.from(value)), writeVarint(20, attributeKinds.string));
  } else {
    parts.push(...value.map((one) => writeVarint(8, one)), writeVarint(20, attributeKinds.list));
  }
  return writeBytes(5, parts);
}

export interface OnnxNode {
  op: string;
  inputs: readonly string[];
  output: string;
  attributes?: Readonly<Record<string, Attribute>>;
}

const nodeProto = ({ op, inputs, output, attributes = {} }: OnnxNode): Uint8Array =>
  writeBytes(1, [
    ...inputs.map((name) => writeBytes(1, Buffer.from(name))),
    writeBytes(2, Buffer.from(output)),
    writeBytes(3, Buffer.from(output)),
    writeBytes(4, Buffer.from(op)),
    ...Object.entries(attributes).map(([name, value]) => attribute(name, value)),
  ]);

/** A float tensor that goes in or comes out; a size in words is free. */
export interface Port {
  name: string;
  dims: readonly (number | string)[];
}

const port = (field: number, { name, dims }: Port): Uint8Array => {
  const sizes = dims.map((size) =>
    writeBytes(1, typeof size === 'number' ? writeVarint(1, size) : writeBytes(2, Buffer.from(size))),
  );
  const tensor = [writeVarint(1, FLOAT), writeBytes(2, sizes)];
  return writeBytes(field, [writeBytes(1, Buffer.from(name)), writeBytes(2, writeBytes(1, tensor))]);
};

export interface OnnxModel {
  /** Every node after those that feed it. */
  nodes: readonly OnnxNode[];
  /** Constants, from `tensorProto`. */
  constants: readonly Uint8Array[];
  inputs: readonly Port[];
  output: Port;
}

export const modelProto = ({ nodes, constants, inputs, output }: OnnxModel): Uint8Array =>
  Buffer.concat([
    writeVarint(1, 7), // the file's own version, which goes with operator set 13
    writeBytes(7, [
      ...nodes.map(nodeProto),
      writeBytes(2, Buffer.from('model')),
      ...constants.map((constant) => writeBytes(5, constant)),
      ...inputs.map((input) => port(11, input)),
      port(12, output),
    ]),
    writeBytes(8, [writeBytes(1, Buffer.from('')), writeVarint(2, 13)]),
  ]);
