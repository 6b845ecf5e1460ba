"""Photographs one product: blender -b -P make.py -- <id> <folder> [pixels] [samples] [threads]"""
import importlib
import json
import os
import sys

import numpy as np

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, HERE)
sys.dont_write_bytecode = True

from develop import clean, develop, melted, metered, read, softened, write  # noqa: E402
from products import PRODUCTS  # noqa: E402
from stage import SIDE, Stage  # noqa: E402

for file in sorted(os.listdir(os.path.join(HERE, 'products'))):
    if file.endswith('.py') and file != '__init__.py':
        importlib.import_module('products.' + file[:-3])


def photograph(name, folder, side=SIDE, samples=12, threads=3):
    build, facts = PRODUCTS[name]
    stage = Stage(samples=int(samples), side=int(side), threads=int(threads))
    surface = build(stage)
    seen = {slot: np.stack([read(file) for file in files]) for slot, files in stage.shoot(folder).items()}
    light, colour, facing, far = (seen[slot] for slot in ('light', 'colour', 'facing', 'far'))
    photo = melted(clean(light, colour, facing), stage.blur(far.mean(0)[..., 0]))
    exposure = metered(surface, light.mean(0), colour.mean(0), facts['material'] == 'screen')
    write(os.path.join(folder, 'photo.png'), develop(photo, exposure))
    if stage.product:
        write(os.path.join(folder, 'mask.png'), softened(seen['product'].mean(0)[..., 0]))
    record = {'id': name, **facts, 'surface': surface, 'recolours': bool(stage.product)}
    if stage.occluders:
        record['occluders'] = stage.occluders
    with open(os.path.join(folder, 'record.json'), 'w') as out:
        json.dump(record, out)


photograph(*sys.argv[sys.argv.index('--') + 1 :])
