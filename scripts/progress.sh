# Shows how far a long work is, on one line that changes in place; where nobody watches a terminal, at each tenth.

# Passes its input on, but for lines such as "Building 214 of 860: …", which become that one line. Kinds of work that go
# on together share it: "Building 214 of 860, packing 12 of 31 games".
follow() {
  local line kind text separator tenth order=()
  local -A now=() said=()
  while IFS= read -r line; do
    if ! [[ $line =~ ^([A-Z][a-z]+)\ ([0-9]+)\ of\ ([0-9]+)([^:]*) ]]; then
      [ ! -t 1 ] || printf '\r\e[K'
      printf '%s\n' "$line"
      continue
    fi
    kind=${BASH_REMATCH[1]} tenth=$((10 * BASH_REMATCH[2] / BASH_REMATCH[3]))
    [ -n "${now[$kind]:-}" ] || order+=("$kind")
    now[$kind]=${BASH_REMATCH[0]}
    if [ -t 1 ]; then
      text="" separator=""
      for kind in "${order[@]}"; do
        text+=$separator${now[$kind]}
        separator=", "
      done
      text=${text,,}
      printf '\r%s\e[K' "${text^}"
    elif [ "${BASH_REMATCH[3]}" -ge 20 ] && [ "${said[$kind]:-0}" != $tenth ]; then
      said[$kind]=$tenth
      echo "${now[$kind]}"
    fi
  done
  [ ! -t 1 ] || printf '\r\e[K'
}
