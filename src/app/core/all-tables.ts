// A table declares itself when its file is loaded.
import.meta.glob(['/src/**/*-{table,tables}.ts', '!/src/platform/**'], { eager: true })
