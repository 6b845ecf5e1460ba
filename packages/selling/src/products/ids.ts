/*
 * Pairs the patterns that stored ids must match with makers of new ids under the same prefixes.
 * The patterns are anchored at both ends, so text around an id makes it fail.
 */
import { freshId } from '@vantelle/design-format/documents/fresh-id';

export const PRODUCT_ID = /^prod_[a-z0-9]{6,20}_[a-z0-9]{4,10}$/;
export const FAMILY_ID = /^fam_[a-z0-9]{6,20}_[a-z0-9]{4,10}$/;
export const MAPPING_ID = /^ful_[a-z0-9]{6,20}_[a-z0-9]{4,10}$/;
export const VARIANT_ID = /^var_[A-Za-z0-9_-]{1,40}$/;
export const OPERATION_ID = /^op_[A-Za-z0-9_-]{6,60}$/;
export const PRODUCT_TYPE_ID = /^ptype_[a-z0-9]{6,20}_[a-z0-9]{4,10}$/;
/**
 * Asks for no prefix, so ids of the other kinds match too.
 */
export const DESIGN_ID = /^[A-Za-z0-9_-]{1,100}$/;

export const newProductId = (): string => freshId('prod');
export const newFamilyId = (): string => freshId('fam');
export const newMappingId = (): string => freshId('ful');
export const newVariantId = (): string => freshId('var');
export const newProductTypeId = (): string => freshId('ptype');
